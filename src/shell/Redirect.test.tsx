// @vitest-environment happy-dom
import { act, useLayoutEffect } from 'react';
import { Route, Routes } from 'react-router';
import { expect, it } from 'vitest';
import { draw } from '@/testing/draw';
import { HistoryRouter } from './HistoryRouter';
import { createHistory } from './history';
import { useNavigate } from './navigation';
import { Redirect } from './Redirect';

it('leaves whoever has gone back meanwhile where they are', async () => {
  const LeftAtOnce = () => {
    const navigate = useNavigate();
    useLayoutEffect(() => navigate(-1), [navigate]);
    return <Redirect to="/dashboard/my" />;
  };
  const history = createHistory();
  await draw(
    <HistoryRouter history={history}>
      <Routes>
        <Route path="/" element={null} />
        <Route path="/dashboard" element={<LeftAtOnce />} />
      </Routes>
    </HistoryRouter>,
  );
  await act(async () => history.navigate('/dashboard'));
  expect(history.location().pathname).toBe('/');
});

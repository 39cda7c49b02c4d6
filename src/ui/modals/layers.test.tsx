// @vitest-environment happy-dom
import { act, Component, type ReactNode, use } from 'react';
import { Route, Routes, useParams } from 'react-router';
import { expect, it, vi } from 'vitest';
import { defineContext } from '@/data/manager/contexts';
import { drawInApp } from '@/testing/drawInApp';
import { signedIn, world } from '@/testing/signedIn';
import { Layer, LayerHost } from './layers';

class Boundary extends Component<{ children: ReactNode }> {
  override state = { message: '' };
  static getDerivedStateFromError = ({ message }: Error) => ({ message });
  override render() {
    return this.state.message || this.props.children;
  }
}

it('draws a layer with the contexts and the route of its owner, whose boundary gets what it throws', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const Colour = defineContext('grey');
  const Content = () => {
    const { room } = useParams();
    if (room === 'cellar') throw new Error('Crashed');
    return `A ${use(Colour)} ${room}`;
  };
  const owner = (
    <Boundary>
      <Colour value="blue">
        <Layer>
          <Content />
        </Layer>
      </Colour>
    </Boundary>
  );
  const { app } = await signedIn(world());
  const { history } = await drawInApp(
    app,
    <LayerHost>
      <Routes>
        <Route path="/" element="Home" />
        <Route path="/:room" element={owner} />
      </Routes>
    </LayerHost>,
  );
  const shown = [];
  for (const place of ['/hall', '/kitchen', '/', '/cellar']) {
    await act(async () => history.navigate(place));
    shown.push(document.body.textContent);
  }
  expect(shown).toEqual(['A blue hall', 'A blue kitchen', 'Home', 'Crashed']);
});

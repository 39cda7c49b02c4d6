import { useNetInfo } from '@/shell/connectivity';
import { IconButton } from '@/ui/buttons/IconButton';
import { unusableStyle } from '@/ui/theme';

interface RemoveButtonProps {
  'aria-label': string;
  disabled?: boolean;
  onPress: () => void;
}

export const RemoveButton = ({ disabled, ...props }: RemoveButtonProps) => {
  const { isConnected } = useNetInfo();
  return (
    <IconButton
      iconDef="remove"
      size="S"
      theme="SECONDARY"
      disabled={disabled || !isConnected}
      style={!isConnected && unusableStyle}
      {...props}
    />
  );
};

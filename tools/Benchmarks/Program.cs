// Calls RestartTuned before any command runs; Dispatch's result is the exit code.
Lampshore.Desktop.NativeHeap.RestartTuned();
return Command.Dispatch(args);

// Hands the arguments to Command.Dispatch, whose result becomes the exit code.
return Command.Dispatch(args);

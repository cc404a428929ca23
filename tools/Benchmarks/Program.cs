return Command.Dispatch(args);

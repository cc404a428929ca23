using Lampshore.ContentCompiler;

// Arguments: the names of the steps to run; none runs all.
return new Compiler(Build.FindRepository()).Run(args) ? 0 : 1;

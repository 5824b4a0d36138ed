using Touchline.Bench;

// Each row: what is measured, milliseconds a frame (median), garbage a frame, and the most that it may take.
Console.WriteLine($"{"",-58}{"ms",9}{"bytes",9}{"most ms",9}");
Crowds.Run();
Figures.Run();
return Row.AllFit ? 0 : 1;

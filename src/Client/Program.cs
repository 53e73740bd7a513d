Console.Error.WriteLine("The client has no first scene yet.");
return 1;

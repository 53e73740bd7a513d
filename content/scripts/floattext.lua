-- Short news that need no answer.

FloatText = {}

function FloatText.Show(text, color)
  Global.Open()
  Global.AddNote(text, color)
end

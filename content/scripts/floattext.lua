-- Short notifications that need no confirmation.

FloatText = {}

function FloatText.Show(text, color)
  Global.Open()
  Global.AddNote(text, color)
end

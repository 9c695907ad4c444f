game_module(LINKS engine/canvas engine/host engine/motion foundation/files ui/toolkit/languages)

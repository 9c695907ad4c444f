game_module(LINKS engine/canvas engine/host foundation/files ui/toolkit/languages)

game_module(LINKS engine/canvas foundation/files ui/toolkit/languages)

game_module(LINKS boot/di boot/lifecycle engine/canvas level/session ui/toolkit/languages)

game_module(LINKS boot/di boot/lifecycle cloud/content engine/assets engine/canvas level/session ui/languages)

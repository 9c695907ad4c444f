game_module(LINKS boot/di boot/lifecycle persistence/device persistence/store)

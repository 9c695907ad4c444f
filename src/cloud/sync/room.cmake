game_module(LINKS boot/di boot/lifecycle foundation/console persistence/device persistence/store)

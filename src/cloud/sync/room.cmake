game_module(LINKS boot/configuration boot/di boot/lifecycle foundation/console persistence/device persistence/store)

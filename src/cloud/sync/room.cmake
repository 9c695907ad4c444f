game_module(LINKS boot/di boot/lifecycle cloud/requests foundation/console persistence/device persistence/store)

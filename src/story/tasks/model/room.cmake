game_module(LINKS boot/di economy/grants foundation/events foundation/records)

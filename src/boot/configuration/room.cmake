game_module(LINKS boot/di foundation/events foundation/records foundation/text)

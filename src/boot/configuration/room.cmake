game_module(LINKS boot/di foundation/events foundation/files foundation/records foundation/text)

game_module(LINKS boot/di foundation/console foundation/records foundation/text)

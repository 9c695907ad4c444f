game_module(LINKS foundation/console foundation/files foundation/records)

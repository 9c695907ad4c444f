game_module(LINKS foundation/console foundation/events)

game_module(LINKS analytics/events boot/di boot/lifecycle foundation/files persistence/store)

game_module(LINKS analytics/events boot/di boot/lifecycle cloud/accounts foundation/files persistence/store)

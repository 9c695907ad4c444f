game_module(LINKS cloud/sync economy engine/draw level/session persistence/settings support)

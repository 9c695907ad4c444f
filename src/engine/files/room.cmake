game_module(LINKS foundation/files foundation/log foundation/records foundation/threads PACKAGES libzstd)

game_module(LINKS engine/files foundation/files foundation/log foundation/records foundation/values)

game_module(LINKS engine/files foundation/events foundation/fibers foundation/files foundation/log foundation/records foundation/time foundation/values)

game_module(LINKS boot/di engine/node foundation/events foundation/fibers foundation/values)

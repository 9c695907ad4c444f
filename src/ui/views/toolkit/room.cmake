game_module(LINKS boot/di engine/node foundation/fibers foundation/log foundation/time ui/views/stack)

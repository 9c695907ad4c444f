game_module(LINKS boot/di engine/canvas foundation/flows ui/views/stack)

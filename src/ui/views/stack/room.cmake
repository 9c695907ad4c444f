game_module(LINKS boot/di boot/lifecycle engine/assets engine/canvas foundation/fibers foundation/flows)

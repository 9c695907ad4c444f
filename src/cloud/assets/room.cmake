game_module(LINKS boot/di cloud/content engine/assets foundation/fibers foundation/log story/rendering)

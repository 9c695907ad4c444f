game_module(LINKS boot/di engine/canvas engine/draw/cameras engine/motion foundation/fibers ui/views/effects)

game_module(LINKS boot/di engine/canvas engine/draw engine/motion foundation/fibers ui/views/effects)

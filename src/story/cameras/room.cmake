game_module(LINKS boot/di engine/canvas engine/draw engine/node)

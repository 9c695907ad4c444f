game_module(LINKS engine/draw engine/input engine/node engine/text foundation/time)

game_module(LINKS engine/draw engine/draw/cameras engine/input engine/node engine/text foundation/time)

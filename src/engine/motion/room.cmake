game_module(LINKS engine/draw engine/draw/cameras engine/node foundation/collections foundation/events foundation/fibers
                  foundation/random foundation/time)

game_module(LINKS engine/draw engine/node foundation/collections foundation/events foundation/fibers
                  foundation/random foundation/time)

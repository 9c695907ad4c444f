game_module(LINKS engine/draw engine/draw/cameras engine/files engine/node foundation/files foundation/log
                  foundation/time)

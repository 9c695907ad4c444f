game_module(LINKS boot/lifecycle engine/draw engine/node foundation/events foundation/random foundation/records foundation/time
                  foundation/values)

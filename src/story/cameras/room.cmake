game_module(LINKS boot/di boot/lifecycle engine/canvas engine/draw engine/node foundation/events foundation/fibers
                  foundation/random foundation/records foundation/time foundation/values ui/views/stack)

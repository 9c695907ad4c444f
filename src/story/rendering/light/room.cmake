game_module(LINKS boot/di boot/lifecycle engine/assets engine/draw engine/files engine/images engine/motion engine/node
                  foundation/events foundation/fibers foundation/log foundation/records foundation/time
                  story/rendering/looks)

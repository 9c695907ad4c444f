game_module(LINKS boot/di boot/lifecycle engine/canvas engine/draw engine/host engine/motion engine/node
                  foundation/console foundation/events foundation/fibers foundation/log foundation/random
                  foundation/records foundation/text foundation/time foundation/values story/cameras/rig
                  story/locations ui/views/stack)

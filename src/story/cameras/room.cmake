game_module(LINKS boot/lifecycle engine/canvas engine/draw engine/node foundation/events foundation/records
                  foundation/values story/cameras/rig ui/views/stack
            TESTS story/cameras/moves)

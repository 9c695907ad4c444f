game_module(LINKS engine/draw engine/files engine/images engine/node foundation/console foundation/fibers
                  foundation/files foundation/time ui/toolkit ui/toolkit/elements
            TESTS engine/canvas ui/views/widgets)

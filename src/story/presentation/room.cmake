game_module(LINKS boot/di boot/lifecycle cloud/assets engine/draw engine/images engine/node foundation/fibers foundation/flows
                  foundation/records foundation/time story/actions story/rendering/textures ui/views/canvas ui/views/stack
            TESTS story/cutscenes ui/views/animations ui/views/canvas ui/views/widgets)

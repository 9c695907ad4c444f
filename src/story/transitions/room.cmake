game_module(LINKS boot/di boot/lifecycle engine/assets engine/canvas engine/draw engine/files engine/motion
                  engine/panels foundation/console foundation/fibers foundation/files foundation/flows foundation/random
                  foundation/records story/actions story/cameras story/characters/animation story/cutscenes
                  story/dialog story/locations ui/languages ui/views/canvas ui/views/stack
            TESTS diagnostics/frames ui/views/animations ui/views/widgets)

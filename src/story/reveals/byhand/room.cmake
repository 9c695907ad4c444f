game_module(LINKS boot/di diagnostics/tier engine/canvas engine/draw engine/images engine/input engine/motion engine/node
                  foundation/console foundation/fibers foundation/random foundation/records foundation/text
                  foundation/time foundation/values story/actions story/cameras story/characters/animation
                  story/customization/choosing story/customization/core story/customization/scenes story/cutscenes
                  story/media story/reveals ui/languages ui/views/stack
            TESTS ui/views/animations ui/views/canvas ui/views/widgets)

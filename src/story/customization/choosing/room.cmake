game_module(LINKS boot/di boot/lifecycle cloud/content engine/assets engine/canvas engine/draw/cameras engine/motion
                  engine/node foundation/console foundation/events foundation/fibers foundation/flows foundation/records
                  foundation/text foundation/time foundation/values story/cameras/moves
                  story/characters/model story/customization/core story/customization/outfits story/customization/view
                  story/props story/rendering/textures ui/views/canvas ui/views/stack
            TESTS persistence/settings ui/views/animations ui/views/widgets)

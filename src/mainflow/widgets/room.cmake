game_module(LINKS economy/items engine/canvas engine/motion foundation/fibers rewards/stash story/customization
                  story/rendering/textures ui/flights ui/toolkit
            TESTS engine/canvas)

game_module(LINKS boot/di engine/assets engine/motion engine/node foundation/events foundation/fibers foundation/records
                  foundation/time story/cameras story/characters/loading story/characters/model
                  story/customizables/people story/customization/choosing story/customization/core story/locations
                  story/reveals
            TESTS story/cutscenes)

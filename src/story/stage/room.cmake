game_module(LINKS boot/di boot/lifecycle cloud/assets cloud/content engine/assets engine/motion engine/node
                  foundation/fibers foundation/log foundation/records foundation/time foundation/values story/actions
                  story/cameras story/characters/model story/locations story/rendering/light
            TESTS story/cutscenes)

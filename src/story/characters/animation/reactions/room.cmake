game_module(LINKS boot/di engine/node foundation/events foundation/random foundation/records story/characters/animation
                  story/characters/model
            TESTS story/cutscenes)

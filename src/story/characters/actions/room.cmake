game_module(LINKS boot/di engine/node foundation/fibers foundation/records foundation/values story/characters/animation
                  story/characters/loading story/characters/model story/cutscenes story/locations story/stage)

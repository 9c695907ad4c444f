game_module(LINKS boot/di engine/draw/cameras engine/node foundation/fibers foundation/log foundation/records
                  foundation/time foundation/values story/actions story/cameras story/characters/animation
                  story/characters/light story/characters/loading story/characters/model story/locations story/stage)

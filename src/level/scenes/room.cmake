game_module(LINKS board/goals boot/di boot/lifecycle engine/node foundation/fibers foundation/log story/actions
                  story/characters/actions story/characters/model story/stage
            TESTS analytics/events board/game level/session story/characters/animation story/cutscenes)

game_module(LINKS boot/di engine/canvas engine/node foundation/console foundation/fibers foundation/text foundation/values
                  story/characters/animation story/characters/light story/characters/loading story/cutscenes story/stage story/tasks/view
                  story/transitions ui/views/stack)

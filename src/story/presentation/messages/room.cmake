game_module(LINKS boot/di engine/assets engine/canvas engine/node foundation/fibers foundation/records story/actions
                  ui/languages ui/views/canvas ui/views/stack
            TESTS story/cutscenes ui/languages/authoring ui/views/animations ui/views/canvas ui/views/widgets)

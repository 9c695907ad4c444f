game_module(LINKS board/view/goals economy/grants engine/assets engine/canvas engine/motion engine/node foundation/flows
                  level/session story/widgets ui/languages ui/views/stack ui/views/widgets
            TESTS economy/lives ui/views/animations ui/views/canvas)

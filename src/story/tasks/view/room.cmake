game_module(LINKS boot/di boot/lifecycle economy/visuals engine/canvas engine/motion foundation/flows story/tasks/model
                  ui/languages ui/views/masks ui/views/stack ui/views/widgets
            TESTS story/episodes/model ui/views/animations ui/views/canvas ui/views/widgets)

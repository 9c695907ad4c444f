game_module(LINKS boot/di economy/visuals engine/canvas foundation/console foundation/events foundation/fibers foundation/flows story/cutscenes
                  story/episodes/model story/tasks/analytics story/tasks/model story/tasks/view story/transitions
                  ui/languages ui/views/canvas ui/views/stack ui/views/tutorials
            TESTS story/episodes/model ui/views/animations ui/views/widgets)

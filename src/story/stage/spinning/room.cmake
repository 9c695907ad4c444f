game_module(LINKS boot/di boot/lifecycle engine/canvas engine/input engine/models engine/motion engine/node foundation/console
                  foundation/events foundation/fibers foundation/records foundation/text foundation/time story/actions
                  story/characters/model ui/views/stack
            TESTS story/cutscenes ui/views/animations ui/views/canvas ui/views/widgets)

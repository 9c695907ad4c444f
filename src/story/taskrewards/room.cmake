game_module(LINKS boot/configuration boot/di boot/lifecycle economy/grants economy/items engine/assets engine/motion
                  engine/node foundation/console foundation/events foundation/fibers foundation/flows foundation/log
                  foundation/text level/next level/start rewards/core rewards/effects story/episodes/model
                  story/tasks/flow story/tasks/model ui/views/stack
            TESTS ui/views/animations ui/views/canvas ui/views/widgets)

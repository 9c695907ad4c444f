game_module(LINKS analytics/events boot/configuration boot/di economy/items engine/canvas engine/motion engine/node
                  foundation/console foundation/fibers foundation/records level/session level/start
                  persistence/settings story/media story/widgets ui/languages ui/views/stack
            TESTS level/next)

game_module(LINKS analytics/events board/level boot/configuration boot/di cloud/assets cloud/content engine/assets engine/host
                  foundation/console foundation/random level/context level/databases level/end level/next level/session level/start
                  persistence/settings persistence/store story/tasks/model ui/views/stack
            TESTS economy/items)

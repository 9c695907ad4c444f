game_module(LINKS analytics/events analytics/pipeline board/play boot/configuration boot/di foundation/console
                  foundation/flows foundation/random level/next level/session persistence/settings persistence/store
            TESTS board/view economy/lives level/start)

game_module(LINKS analytics/events analytics/pipeline board/play boot/di cloud/sync foundation/console foundation/flows
                  foundation/random level/next level/session persistence/settings persistence/store
            TESTS board/play board/view economy/lives level/start)

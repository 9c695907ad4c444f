game_module(LINKS analytics/events boot/configuration boot/di economy/shop economy/store foundation/console foundation/flows
                  liveops/features
            TESTS cloud/client)

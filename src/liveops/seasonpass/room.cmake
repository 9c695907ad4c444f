game_module(LINKS analytics/events boot/configuration boot/di economy/shop economy/visuals foundation/console foundation/flows
                  foundation/random level/rewards level/session liveops/features rewards/core ui/languages
            TESTS cloud/client economy/lives economy/payments)

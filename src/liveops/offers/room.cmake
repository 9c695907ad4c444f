game_module(LINKS analytics/events boot/configuration boot/di cloud/prerequisites economy/store foundation/console
                  foundation/flows liveops/features liveops/themes ui/languages
            TESTS cloud/client economy/grants liveops/offers/view)

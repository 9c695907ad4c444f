game_module(LINKS analytics/events boot/configuration boot/di cloud/accounts economy/grants economy/items engine/draw engine/node
                  foundation/collections foundation/files foundation/random level/session liveops/features
                  persistence/store rewards/core
            TESTS cloud/client economy/items)

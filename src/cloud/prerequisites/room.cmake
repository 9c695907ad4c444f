game_module(LINKS analytics/events boot/di engine/draw engine/files engine/images engine/web foundation/console
                  foundation/fibers foundation/files foundation/log foundation/records foundation/text
            TESTS cloud/requests persistence/store)

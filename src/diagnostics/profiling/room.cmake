game_module(LINKS analytics/events boot/configuration boot/di cloud/downloads engine/draw engine/files engine/host engine/input
                  foundation/console foundation/events foundation/fibers foundation/log foundation/text foundation/time
                  persistence/device ui/views/stack)

game_module(LINKS analytics/events boot/configuration boot/di cloud/content engine/draw engine/files engine/host
                  engine/node foundation/console foundation/events foundation/fibers foundation/files foundation/log
                  foundation/records foundation/text persistence/device persistence/store)

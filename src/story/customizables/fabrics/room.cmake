game_module(LINKS engine/draw engine/node story/customizables story/customization/items)

const words = (text: string): readonly string[] => text.trim().split(/\s+/)

/** Both lists are in alphabetical order. Any pair of them makes a friendly name. */
export const ADJECTIVES = words(`
  Abundant Accumulated Adaptable Adept Affectionate Agile Agreeable Airborne Alert Alpine Amazed
  Amber Ambitious Amiable Ample Amusing Ancient Animated Antique Appreciative Aquatic Ardent
  Aromatic Artistic Ashen Astonishing Astute Athletic Attentive August Authentic Autumnal Awake
  Awesome Azure Balmy Beaming Beautiful Benevolent Big Blissful Blossoming Blue Bold Bountiful
  Brave Breezy Bright Brilliant Brisk Bronze Bubbly Buoyant Bustling Busy Buttery Candid Capable
  Carefree Caring Casual Celestial Ceramic Certain Charismatic Charming Cheerful Cherished Chic
  Chilly Chirpy Chromatic Cinnamon Civic Classic Classy Clean Clever Cloudless Coastal Colossal
  Comely Comfortable Companionable Compassionate Complete Confident Congenial Considerate
  Content Convivial Cool Coral Cordial Cosmic Courteous Cozy Crafty Creative Crimson Crystalline
  Cuddly Cultured Curly Cyan Dainty Dapper Daring Dashing Dazzling Decent Decisive Dedicated
  Deep Delicate Delighted Delightful Dependable Determined Devoted Dexterous Dimpled Diplomatic
  Direct Distinct Distinguished Diverse Dreamy Driven Durable Dynamic Eager Early Earthy
  Easygoing Eclectic Ecstatic Educated Effervescent Elaborate Elastic Elated Elegant Elevated
  Eloquent Eminent Empathetic Enchanted Encouraging Endearing Endless Engaging Enlightened
  Enormous Entertaining Enthusiastic Epic Especial Essential Esteemed Ethical Even Evergreen
  Excellent Exceptional Excited Expert Expressive Exquisite Exuberant Fabled Fabulous Faithful
  Famed Famous Fantastic Fascinating Fast Fearless Feathery Fervent Fiery Fine Firm Fleecy
  Flexible Floral Flowery Fluent Fluffy Forgiving Forthright Fragrant Frank Free Friendly Frosty
  Fruitful Fuchsia Funny Fuzzy Generous Genial Gentle Gifted Giggly Gilded Glad Gleaming Gleeful
  Glittering Glorious Glossy Golden Good Gorgeous Gracious Grand Grassy Great Green Gregarious
  Groovy Grounded Growing Handy Happy Hardy Hazel Healthy Hearty Helpful Heroic Hilarious
  Honorable Hopeful Hospitable Humble Humming Humorous Ideal Idyllic Illustrious Immense
  Impartial Impressive Indigo Industrious Infinite Innocent Innovative Inquisitive Inspiring
  Instinctive Intelligent Intrepid Intuitive Inventive Iridescent Ivory Jaunty Jolly Jovial
  Joyful Jubilant Judicious Juicy Keen Kind Kindhearted Knowing Knowledgeable Large Laughing
  Lavender Lavish Learned Legendary Lemony Light Lighthearted Likable Limber Limitless Lively
  Loving Loyal Lucky Luminous Lunar Lustrous Luxurious Lyrical Magical Magnetic Magnificent
  Maroon Marvelous Masterful Melodic Memorable Merciful Meticulous Mighty Mindful Mirthful
  Modern Modest Motivated Musical Mysterious Natural Neat Neighborly Nimble Noble Notable Novel
  Nurturing Nutty Oceanic Olive Open Opulent Orange Orderly Original Ornate Outgoing Painted
  Passionate Pastel Peaceful Peachy Pearly Perfect Perky Persistent Picturesque Pink Placid
  Pleasant Pleased Plucky Poetic Poised Polished Popular Positive Powerful Precious Precise
  Prepared Prismatic Productive Prolific Prosperous Proud Prudent Pure Purple Quaint Quiet
  Quirky Radiant Rare Rational Ready Refreshing Regal Reliable Resilient Resolute Resourceful
  Restful Rhythmic Robust Royal Ruby Rustic Sapphire Satisfied Scarlet Scenic Scholarly
  Seaworthy Selfless Sensible Shimmering Shining Shiny Silky Silver Sincere Skillful Sleek Smart
  Smooth Snowy Snug Soft Solar Solid Sparkling Spectacular Speedy Spirited Splendid Spontaneous
  Spotted Sprightly Starry Steady Stellar Striped Studious Stunning Sturdy Sublime Successful
  Sunny Supportive Supreme Sweet Symphonic Tactful Talented Tasteful Tender Terrific Thorough
  Thoughtful Thrifty Tidy Timeless Tireless Treasured Trusting Trustworthy Turquoise Twinkling
  Unbeatable Unique Upbeat Uplifting Useful Valiant Valued Velvety Venerable Verdant Vibrant
  Victorious Vigilant Violet Virtuous Vivacious Warm Warmhearted Watchful Welcoming Whimsical
  Whispering Willing Windy Winged Winsome Wintry Wise Wonderful Wondrous Woolly Wrinkled Yawning
  Zealous Zestful
`)

export const NOUNS = words(`
  Abundance Academician Accent Acquaintanceship Acrylic Actor Adventure Adventurer Advice
  Adviser Afternoon Agate Album Alchemist Allspice Almond Alphabet Altitude Amber Amphitheater
  Anchor Anecdote Antelope Anthem Apple Apricot Arbor Arcade Archer Architect Armadillo
  Artichoke Artisan Aspen Asteroid Astronaut Astronomer Atlas Atrium Author Autumn Avenue
  Avocado Badge Badger Bagel Balcony Ballad Ballerina Balloon Bamboo Banana Banjo Baritone
  Barley Barn Baron Basil Basket Bassoon Beach Beacon Bead Bear Beaver Bell Bicycle Biographer
  Biologist Birch Bird Biscuit Bison Blossom Blueberry Bolster Bonfire Bongo Bonnet Bookcase
  Botanist Bough Boulder Bouquet Bowl Branch Bread Brick Bridge Brook Bubble Bucket Buffalo
  Bugle Bungalow Butter Buttercup Butterfly Button Cabin Cake Calendar Camel Camera Campfire
  Canary Candle Canvas Canyon Captain Caramel Caravan Cardinal Carnival Carpenter Carrot
  Cartographer Cascade Cashew Castle Cauliflower Cedar Cello Champion Chapter Cheetah Chef
  Chestnut Chickadee Chimney Chipmunk Chorus Chronicle Cinema Circle Citizen Clarinet Cliff
  Clock Cloud Clover Cobbler Coconut Collector Comet Companion Compass Composer Conductor
  Conifer Constellation Cookie Coral Cottage Coyote Crane Crater Crayon Creek Cricket Crocus
  Cucumber Cupcake Cushion Cyclist Cymbal Cypress Daffodil Daisy Dancer Dandelion Daydream
  Decade Deer Delta Detective Dewdrop Diamond Diary Dinosaur Director Discovery Doctor Dolphin
  Donut Dragonfly Drawing Dream Drum Drummer Dune Eagle Earring Easel Echo Editor Elephant Elk
  Elm Ember Emerald Encore Engineer Equator Espresso Evening Evergreen Explorer Fable Farmer
  Feather Fern Ferry Festival Fiddle Fig Finch Firefly Fireplace Fjord Flamingo Flute Fountain
  Fox Freckle Friend Friendship Galaxy Gallery Gardener Garland Gazelle Gecko Geyser Giraffe
  Glacier Globe Goldfish Gondola Grape Grove Guitar Gymnast Harbor Harmony Harp Harvest Hawk
  Hazelnut Helmet Heron Hibiscus Hiker Hill Historian Honey Horizon Horse Hummingbird Iceberg
  Idea Iguana Inventor Island Ivy Jacket Jaguar Jasmine Jewel Jigsaw Juggler Juniper Kangaroo
  Kayak Kettle Keyboard Kite Kiwi Koala Ladybug Lagoon Lake Lantern Lasagna Lavender Lemon Lemur
  Leopard Library Lighthouse Lion Lotus Lullaby Magnolia Mandolin Mango Maple Marble Meadow
  Melody Melon Merchant Meteor Mitten Moon Moonbeam Moose Morning Mosaic Mountain Musician
  Navigator Nebula Nectar Neighbor Nest Notebook Novelist Nutmeg Oak Oasis Oboe Ocean Octopus
  Orbit Orchard Orchestra Orchid Origami Osprey Otter Painter Palette Palm Panda Papaya Paper
  Parrot Peach Peacock Pear Pebble Pelican Pencil Peony Pepper Petal Pianist Piano Picnic Pilot
  Pineapple Pioneer Planet Plum Poem Poet Pond Prairie Pretzel Prism Puffin Pumpkin Puzzle Quill
  Quilt Rabbit Raccoon Radish Rain Rainbow Raspberry Reef Reindeer Rhythm Ribbon River Robin
  Rose Rosemary Saffron Sailboat Sailor Sandal Sandcastle Saxophone Scarf Scholar Scientist
  Sculptor Sculpture Seahorse Seed Sequoia Shore Singer Skater Sketch Snowflake Sonata Song
  Sparrow Spruce Squirrel Star Stream Summit Sun Sunbeam Sunflower Sunrise Swan Tambourine
  Tangerine Tapestry Teacup Telescope Thimble Thistle Tiger Topaz Tortoise Toucan Trail Traveler
  Tree Trumpet Tulip Turtle Ukulele Umbrella Unicycle Vanilla Vase Vineyard Viola Violet Violin
  Voyage Walnut Walrus Waterfall Watermelon Wave Whale Willow Windmill Wolf Wombat Woodland
  Woodpecker Workshop Worthy Wrapping Wren Yard Yolk
`)

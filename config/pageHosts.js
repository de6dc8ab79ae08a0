const { readFileSync, renameSync, writeFileSync } = require('node:fs')
const path = require('node:path')
const { withDangerousMod } = require('expo/config-plugins')

const packageFolder = path.dirname(require.resolve('react-native-webview/package.json'))

/** Changes a source of the web view where it's installed: it has no settings for this, and the builds compile it there. */
const withWebViewChange = (config, platform, name, from, to) =>
  withDangerousMod(config, [
    platform,
    (project) => {
      const file = path.join(packageFolder, name)
      const source = readFileSync(file, 'utf8')
      if (source.includes(to)) return project // changed before
      if (!source.includes(from)) throw new Error(`The web view's source has no "${from}" any more`)
      // Whole at once, for another build may read it.
      writeFileSync(`${file}.${process.pid}`, source.replaceAll(from, to))
      renameSync(`${file}.${process.pid}`, file)
      return project
    },
  ])

const answer = '(final PermissionRequest request) {'
const askForCamera = `public void onPermissionRequest${answer}
        // Android's own question names only the app, and once the app has the camera, every page would get it.
        Activity activity = this.mWebView.getThemedReactContext().getCurrentActivity();
        String host = request.getOrigin().getHost();
        boolean wantsCamera = java.util.Arrays.asList(request.getResources())
            .contains(PermissionRequest.RESOURCE_VIDEO_CAPTURE);
        if (activity == null || host == null || !wantsCamera) {
            request.deny();
            return;
        }
        CharSequence wish = null;
        try {
            PackageManager manager = activity.getPackageManager();
            wish = manager.getPermissionInfo(Manifest.permission.CAMERA, 0).loadLabel(manager);
        } catch (PackageManager.NameNotFoundException error) {
            // Every Android has it.
        }
        new android.app.AlertDialog.Builder(activity)
            .setTitle(host)
            .setMessage(wish)
            .setCancelable(false)
            .setNegativeButton(android.R.string.cancel, (dialog, button) -> request.deny())
            .setPositiveButton(android.R.string.ok, (dialog, button) -> giveCamera(request))
            .show();
    }

    private void giveCamera${answer}`

const onceComplete = `/**
 * Called when the navigation is complete.`
const onceThere = `/**
 * The page is there, however long the rest of it takes.
 */
- (void)webView:(WKWebView *)webView didCommitNavigation:(WKNavigation *)navigation
{
  if (_onLoadingFinish) {
    NSMutableDictionary<NSString *, id> *event = [self baseEvent];
    event[@"loading"] = @NO;
    _onLoadingFinish(event);
  }
}

`

/** Has a page named by its host: in the header as soon as it shows, and in what it asks the user. */
function withPageHosts(config) {
  const withCamera = withWebViewChange(
    config,
    'android',
    'android/src/main/java/com/reactnativecommunity/webview/RNCWebChromeClient.java',
    `public void onPermissionRequest${answer}`,
    askForCamera
  )
  // The dialogs of a page's scripts. While another page is on its way, the web view's own address is that one's.
  const withDialogs = withWebViewChange(
    withCamera,
    'ios',
    'apple/RNCWebViewImpl.m',
    'alertControllerWithTitle:@""',
    'alertControllerWithTitle:webView.backForwardList.currentItem.URL.host'
  )
  return withWebViewChange(
    withDialogs,
    'ios',
    'apple/RNCWebViewImpl.m',
    onceComplete,
    `${onceThere}${onceComplete}`
  )
}

module.exports = { withPageHosts }
